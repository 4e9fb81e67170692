import { resultOf } from '../src/core/base/resultOf.ts';
import { AcademyDisplayGroup, QVAcademyViewModel } from '../src/evolutions/data/QVAcademyViewModel.ts';
import type { QVAcademySlotEntity } from '../src/evolutions/data/records/QVAcademySlotEntity.ts';
import { QVSearchCriteriaDTO } from '../src/items/search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../src/items/search/searchEnums.ts';
import { services } from '../src/registries.ts';

export interface OpenEvolution {
  readonly viewModel: QVAcademyViewModel;
  /** What the model has selected. It is another record once the back end has told of it anew. */
  readonly slot: QVAcademySlotEntity;
}

/** Selects the evolution of that name, as the screens with the list of all do. */
export async function openEvolution(name: string): Promise<OpenEvolution> {
  const viewModel = new QVAcademyViewModel(services.Academy);
  viewModel.activeTab = AcademyDisplayGroup.SLOTTED;
  const { searchCriteria } = viewModel;
  const hub = await resultOf(viewModel.requestHub(searchCriteria));
  const slots = [...hub.data!.slots];
  for (const { id } of viewModel.getCategories()) {
    searchCriteria.categoryId = id;
    slots.push(...(await resultOf(viewModel.searchSlotsByCategory(searchCriteria))).data!.slots);
  }
  viewModel.setSlots(slots);
  const slot = slots.find(({ slotName }) => slotName === name);
  if (!slot) throw new Error(`There is no evolution "${name}"`);
  viewModel.setSelectedSlot(slot.id);
  return { viewModel, slot };
}

/** Has the evolution show how it would leave a player of the club who can take part. */
export async function tryPlayer({ slot, viewModel }: OpenEvolution): Promise<void> {
  const search = Object.assign(new QVSearchCriteriaDTO(), { type: SearchType.PLAYER, academySlotId: slot.id });
  const players = (await resultOf(services.Club.search(search))).response!.items;
  const player = players.find((item) => !item.isEnrolledInAcademy() && !item.isLimitedUse());
  const answer = await resultOf(viewModel.getSlotPreview(slot.id, player!.id));
  if (!answer.success) throw new Error(`${player!.getStaticData().name} can't take part`);
}

/** Enters a player of the club who can take part. */
export async function enterPlayer(evolution: OpenEvolution): Promise<void> {
  await tryPlayer(evolution);
  const { slot, viewModel } = evolution;
  const selections = [slot.baseLevel!, ...slot.levels].map((level) => level.getAwardSelection());
  const answer = await resultOf(viewModel.addItemToSlot(slot.id, slot.getPlayerItemId(), undefined, selections));
  if (!answer.success) throw new Error(`Nobody can enter "${slot.slotName}"`);
}
