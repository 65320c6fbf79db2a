import { readApiError } from '../../../platform/http/apiFailure';
import type { UserAddress } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { texts } from './texts';

/** Answers whether the shopper's profile has the address now; he is told when it hasn't. */
export async function saveBillingAddress({ auth, errorModalService }: Services, billing_address: UserAddress) {
  if (billing_address === auth.user?.billing_address) return true;
  try {
    await auth.updateProfile({ billing_address });
    return true;
  } catch (failure) {
    await errorModalService.open(readApiError(failure).message || texts.defaultErrorMessage, texts.ok).catch(() => {});
    return false;
  }
}
