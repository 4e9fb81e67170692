import { KVAROApp } from './app/KVAROApp.ts';
import { setAppMain } from './core/appMain.ts';

setAppMain(new KVAROApp());
