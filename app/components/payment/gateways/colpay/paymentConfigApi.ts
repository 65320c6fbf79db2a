/*
 * Requests the settings of the provider's script, optionally for one payment context. Each setting
 * is optional, so callers have to handle its absence.
 */
import type { PaymentContext } from '../../../../shared/records/payment';
import type { Services } from '../../../../shell/services';

/** URL and settings of the provider's script. */
interface PaymentConfig {
  iFrameJavaScript?: string;
  payPageId?: string;
  payPageReportGroup?: string;
  iFrameStyleSheet?: string;
}

export const fetchConfig = ({ http }: Services, service_type?: PaymentContext) =>
  http.request<PaymentConfig>('GET', ['payment', 'config'], { query: { service_type }, quiet: true });
