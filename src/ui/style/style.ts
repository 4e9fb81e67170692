/*
 * Importing this applies the style sheet, publishes the icons and starts to follow the input.
 */
import './style.css';
import { followInput } from './followInput.ts';
import { publishIcons } from './icon.ts';

publishIcons();
followInput();
