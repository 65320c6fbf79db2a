import type { Services } from '../../../shell/services';

/** Takes the shopper to another store. When that fails, he is told, and all stays as it was. */
export async function updateCurrentStore(services: Services, store_id: number) {
  const { appEventBus, auth, catalogCategoriesService, errorInspector } = services;
  try {
    await auth.update({ store_id, has_changed_store: true });
  } catch (failure) {
    errorInspector.tell(failure);
    return;
  }
  await catalogCategoriesService.fetchCategories(true).catch(() => {});
  appEventBus.emit('reload-angular-state');
}
