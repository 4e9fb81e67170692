/*
 * Builds three links that start out without text or address and open outside the current page; the
 * setters give them both later. The setters write to elements that `_generate` creates, so the
 * root element must exist before one of them is called.
 */
import { el } from '../../base/el.ts';
import { KXView } from '../../base/KXView.ts';
import './JWFooterView.css';

/** The legal links along the bottom of a screen. */
export class JWFooterView extends KXView {
  private __userAgreementLink!: HTMLAnchorElement;
  private __privacyLink!: HTMLAnchorElement;
  private __noticeLink!: HTMLAnchorElement;

  protected override _generate(): HTMLElement {
    return el(
      'div.jw-footer-view',
      (this.__userAgreementLink = el('a.footer-link', { target: '_blank' })),
      (this.__privacyLink = el('a.footer-link', { target: '_blank' })),
      (this.__noticeLink = el('a.footer-link', { target: '_blank' })),
    );
  }

  setUserAgreementLink(text: string, address: string): void {
    Object.assign(this.__userAgreementLink, { textContent: text, href: address });
  }

  setPrivacyLink(text: string, address: string): void {
    Object.assign(this.__privacyLink, { textContent: text, href: address });
  }

  setNoticeLink(text: string, address: string): void {
    Object.assign(this.__noticeLink, { textContent: text, href: address });
  }

  toggleDisplay(on: boolean): void {
    this.setDisplay(on);
  }

  /**
   * Hides this one link by an inline style, which outranks the normal rules of the stylesheet; the
   * other two links stay as they are.
   */
  toggleNoticeLink(on: boolean): void {
    this.__noticeLink.style.display = on ? 'flex' : 'none';
  }
}
