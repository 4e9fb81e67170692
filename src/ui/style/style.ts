import './style.css';
import { publishIcons } from './icon.ts';

publishIcons();
