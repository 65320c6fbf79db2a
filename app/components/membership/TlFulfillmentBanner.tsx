/*
 * Renders the given text followed by the maker's logo; the image's alternative text completes the
 * sentence for screen readers.
 */
import { useServices } from '../../shell/services';
import './TlFulfillmentBanner.css';

const LOGO = 'images/tl-express/trellisco-logo-30px.png';

/** Says that the maker brings the order. */
export function TlFulfillmentBanner({ logoText }: { logoText: string; useTlTheme?: boolean }) {
  const { utilService } = useServices();
  return (
    <p className="tl-fulfillment-banner">
      {logoText} <img src={utilService.loadAssetImage(LOGO)} alt="Trellisco" />
    </p>
  );
}
