/*
 * Builds the objectives hub together with a view model of its own.
 */
import { services } from '../../../registries.ts';
import { QVObjectivesHubViewController } from './QVObjectivesHubViewController.ts';
import { QVObjectivesViewModel } from './QVObjectivesViewModel.ts';

/** The objectives, on the tab of a category. */
export function createObjectivesHub(categoryId: number): QVObjectivesHubViewController {
  const viewModel = new QVObjectivesViewModel(services.Objectives);
  const hub = new QVObjectivesHubViewController();
  // Set before the hub gets the view model, so it finds the wanted category there from the start.
  viewModel.currentCategoryId = categoryId;
  hub.initWithViewmodel(viewModel);
  return hub;
}
