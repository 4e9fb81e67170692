/*
 * Shows a search form with a header pinned to it that tells about the evolution: its card,
 * description, time limits and requirements. The outer view owns both parts; `setup` prepares the
 * form and `renderSlot` passes the slot on to the header. The header can be rendered repeatedly,
 * but builds its card only the first time.
 */
import { QVClubSearchFiltersView } from '../../../club/search/QVClubSearchFiltersView.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import type { QVAcademySlotEntity } from '../../data/records/QVAcademySlotEntity.ts';
import { QVLargeAcademyPreviewView } from '../../parts/QVLargeAcademyPreviewView.ts';
import { QVAcademySlotRequirementsView } from '../../parts/QVAcademySlotRequirementsView.ts';
import { showTimeLeft } from '../../parts/timeLeft.ts';
import '../../parts/QVAcademyBaseLabelView.css';
import './QVAcademyClubSearchView.css';

/** What an evolution is about and asks for. */
class SlotHeaderView extends KXView {
  /**
   * Empty until the first `render`; whether it has children tells if the card was built.
   */
  private __card!: HTMLElement;
  private __description!: HTMLElement;
  private __enrolment!: HTMLElement;
  private __expiry!: HTMLElement;
  private __requirements!: HTMLElement;
  private _requirements!: QVAcademySlotRequirementsView;

  protected override _generate(): HTMLElement {
    this._requirements = this._own(new QVAcademySlotRequirementsView());
    return el(
      'div.qv-academy-club-search-view--header',
      (this.__card = el('div.qv-academy-club-search-view--card')),
      el(
        'div.qv-academy-club-search-view--about',
        (this.__description = el('p')),
        (this.__enrolment = el('span.qv-academy-time-left')),
        (this.__expiry = el('span.qv-academy-time-left')),
      ),
      (this.__requirements = el(
        'details.qv-academy-club-search-view--requirements-container',
        { open: true },
        el('summary', services.Localization.localize('academy.clubsearch.requirements.label')),
        this._requirements,
      )),
    );
  }

  render(slot: QVAcademySlotEntity): void {
    // Without this check each further render would append one more card. The texts below are
    // renewed every time.
    if (!this.__card.hasChildNodes()) this.showCard(slot);
    this.__description.textContent = slot.slotDescription;
    // Hides the whole section with its summary, so that no heading stands above an empty list.
    this.__requirements.hidden = slot.eligibilityRequirements.length === 0;
    this._requirements.renderRequirements(slot.eligibilityRequirements);
    // A slot without this limit leaves the element as it is, which is empty after `_generate`. The
    // same holds for the expiry below.
    if (slot.hasEnrolmentExpiry()) {
      showTimeLeft(this.__enrolment, 'enrolment', slot.getEnrollmentTimeRemaining());
    }
    if (slot.hasExpiry()) showTimeLeft(this.__expiry, 'expiry', slot.getEvolutionsTimeRemaining());
  }

  /** What the player's card will look like. */
  private showCard(slot: QVAcademySlotEntity): void {
    const { cosmetics, rarity } = slot.getFinalCosmetics();
    // Made here rather than in `_generate`, as it needs the slot. `_own` ties it to the header all
    // the same.
    const card = this._own(new QVLargeAcademyPreviewView());
    card.init();
    this.__card.append(card.getRootElement());
    // Not awaited: `render` returns while the card may still be filling in.
    void card.render(cosmetics, rarity, true, slot.isMultiChoice);
  }
}

/** A search of the club for an evolution, below what the evolution asks for. */
export class QVAcademyClubSearchView extends KXView {
  private _header!: SlotHeaderView;
  private _form!: QVClubSearchFiltersView;

  protected override _generate(): HTMLElement {
    this._header = this._own(new SlotHeaderView());
    this._form = this._own(new QVClubSearchFiltersView());
    // The form displays the header, but this view keeps hold of it, so that `renderSlot` can fill
    // it directly.
    this._form.appendPinnedItemView(this._header);
    return el('div.qv-academy-club-search-view', this._form);
  }

  /** Where the back end finds who fits, there is nothing to filter. */
  setup(hasFilters: boolean): void {
    // One flag answers both parameters. The form is initialised here and not in `_generate`,
    // because only the caller knows whether there are filters.
    this._form.init(hasFilters, hasFilters);
    this._form.setupSearchOptions({});
    this._form.setResetButtonDisplay(false);
    if (!hasFilters) this._form.hideFiltersContainer();
  }

  renderSlot(slot: QVAcademySlotEntity): void {
    this._header.render(slot);
  }

  /**
   * Gives the owner the form itself, as this view passes on none of its events or criteria.
   */
  getForm(): QVClubSearchFiltersView {
    return this._form;
  }
}
