/*
 * Sends the requests that create a price alert for a product and delete one by the id of the
 * alert.
 */
import { ignoreNotFound } from '../../../platform/http/apiFailure';
import type { Id } from '../../../shared/records/common';
import type { PriceAlert } from '../../../shared/records/priceAlert';
import type { Services } from '../../../shell/services';

const PATH = 'price_alerts';

export const create = ({ http }: Services, product_id: Id, quiet = false) =>
  http.request<PriceAlert>('POST', [PATH], { body: { product_id }, needs: 'id', quiet });

/**
 * A 404 means that the alert is already gone, so it counts as a successful removal.
 */
export const remove = ({ http }: Services, id: Id, quiet = false) =>
  ignoreNotFound(http.request('DELETE', [PATH, id], { quiet: quiet || [404], isRepeatable: true }));
