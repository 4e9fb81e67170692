import type { SplashScreenPlugin } from '../plugins.ts';
import './BrowserSplashScreen.css';

export class BrowserSplashScreen implements SplashScreenPlugin {
  private readonly element = document.createElement('div');

  constructor() {
    this.element.className = 'native-splash-screen';
  }

  show(): void {
    // Beside the body, which the app hides until its first screen is ready.
    document.documentElement.append(this.element);
  }

  hide(): void {
    this.element.remove();
  }
}
