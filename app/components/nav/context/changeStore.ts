import type { Services } from '../../../shell/services';

/** Takes the shopper to another store. When it fails, he is told, and all stays as it was. */
export async function changeStore({ auth, catalogCategoriesService, errorInspector }: Services, store_id: number) {
  try {
    await auth.update({ store_id, has_changed_store: true });
  } catch (failure) {
    errorInspector.tell(failure);
    return false;
  }
  await catalogCategoriesService.fetchCategories(true).catch(() => {});
  return true;
}
