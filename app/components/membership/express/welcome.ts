import type { Services } from '../../../shell/services';
import { HeaderOffer } from './banner';
import { Membership } from './membership';

/** Finds out whether the shopper is a member, and offers the membership in the shop's header. */
export async function welcome({ get }: Services) {
  await get(Membership).getCurrentSubscription();
  get(HeaderOffer);
}
