/*
 * Shows a story as HTML rather than plain text, because the line breaks that nltobr makes are
 * elements; each setStory replaces the last.
 */
import { TextUtils } from '../../../core/utils/TextUtils.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';

/** A text of several paragraphs. */
export class QVPlayerBioStoryView extends KXView {
  protected override _generate(): HTMLElement {
    return el('p.qv-player-bio-story-view.isolated-section.k-told');
  }

  setStory(text: string): void {
    this.getRootElement().innerHTML = TextUtils.nltobr(text);
  }
}
