import type { PaymentContext } from '../../../../shared/records/payment';
import type { Services } from '../../../../shell/services';

/** What the company's script needs, and where it is. */
interface PaymentConfig {
  iFrameJavaScript?: string;
  payPageId?: string;
  payPageReportGroup?: string;
  iFrameStyleSheet?: string;
}

export const fetchConfig = ({ http }: Services, service_type?: PaymentContext) =>
  http.request<PaymentConfig>('GET', ['payment', 'config'], { query: { service_type }, quiet: true });
