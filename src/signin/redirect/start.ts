/*
 * Runs the redirect page on load, with settings from the html element's data attributes.
 */
import '../../platform/olderWebViews.ts';
import { runRedirectPage } from './runRedirectPage.ts';

const { authorizationPage = '', packageId = '' } = document.documentElement.dataset;

window.addEventListener('load', () => runRedirectPage(window, { authorizationPage, packageId }));
