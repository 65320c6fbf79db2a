import { readApiError } from '../../../platform/http/apiFailure';
import type { UserAddress } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';

/** Answers whether the shopper's profile has the address now; he is told when it hasn't. */
export async function saveBillingAddress({ auth, errorModalService }: Services, billing_address: UserAddress) {
  if (billing_address === auth.user?.billing_address) return true;
  try {
    await auth.updateProfile({ billing_address });
    return true;
  } catch (failure) {
    await errorModalService.showMessage(readApiError(failure).message);
    return false;
  }
}
