import { TlExpressPoweredBy } from '../layout/TlExpressPoweredBy';

/** Shown if Trellisco delivers the order. */
export const TlFulfillmentBanner = ({ logoText }: { logoText: string }) => (
  <TlExpressPoweredBy poweredByText={logoText} small />
);
