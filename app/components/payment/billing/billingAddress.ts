import { getErrorText } from '../../../shared/forms/errorText';
import type { UserAddress } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';

/** Saves the address in the profile. Resolves to `false` after a failure, which is shown to the shopper. */
export async function saveBillingAddress({ auth, errorModalService }: Services, billing_address: UserAddress) {
  if (billing_address === auth.user?.billing_address) return true;
  try {
    await auth.updateProfile({ billing_address });
    return true;
  } catch (failure) {
    await errorModalService.showMessage(getErrorText(failure));
    return false;
  }
}
