/*
 * Shows a help text and three rows for the league, club and nation that a challenge asks for in a
 * place. The element is built first, with an empty list; render then reads the three ids from the
 * slot's item and adds a row for each.
 */
import { QVItemBioListView } from '../../itemdetails/bio/parts/QVItemBioListView.ts';
import { QVItemBioRowView } from '../../itemdetails/bio/parts/QVItemBioRowView.ts';
import { QVLocalizationUtil } from '../../items/QVLocalizationUtil.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import type { QVSquadSlotEntity } from '../data/records/QVSquadSlotEntity.ts';

/** Explains a place that a challenge has filled with someone of a certain league, club or nation. */
export class QVZDCBrickActionPanelView extends KXView {
  /**
   * Both are set while the element is generated, so the view must be initialised before render.
   */
  private __help!: HTMLElement;
  private _list!: QVItemBioListView;

  protected override _generate(): HTMLElement {
    return el(
      'div.ZDCBrickActionPanel.DetailPanel',
      (this.__help = el('p')),
      (this._list = this._own(new QVItemBioListView())),
    );
  }

  render({ item: { leagueId, teamId, nationId } }: QVSquadSlotEntity): void {
    const { Localization: texts } = services;
    // An id above 0 is turned into its name; 0 or less means that nothing is prescribed and gives
    // the text for the default role. An item with league 13 alone thus gets one real name and two
    // default texts.
    const addRow = (label: string, id: number, getName: (id: number, localizer: typeof texts) => string): void => {
      const name = id > 0 ? getName(id, texts) : texts.localize('roles.defaultRole');
      this._list.addRow(new QVItemBioRowView(label, name));
    };
    this.__help.textContent = texts.localize('zdc.custombrick.help');
    addRow(texts.localize('controlbar.cardview.League'), leagueId, QVLocalizationUtil.leagueIdToName);
    addRow(texts.localize('controlbar.cardview.Club'), teamId, QVLocalizationUtil.teamIdToAbbr15);
    addRow(texts.localize('controlbar.cardview.Nationality'), nationId, QVLocalizationUtil.nationIdToName);
  }
}
