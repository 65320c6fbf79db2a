import type { ShoppingMode } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';

/** Changes the way of shopping. A change that the server refuses is told, undone and answered with false. */
export async function switchMode({ auth, errorInspector }: Services, mode: ShoppingMode): Promise<boolean> {
  const context = auth.getContext();
  try {
    await auth.setIntent(mode);
    return true;
  } catch (failure) {
    auth.updateUser({ context });
    errorInspector.tell(failure);
    return false;
  }
}
