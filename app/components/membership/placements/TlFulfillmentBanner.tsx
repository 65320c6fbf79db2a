import { TlExpressPoweredBy } from '../layout/TlExpressPoweredBy';

/** Says that the maker brings the order. */
export const TlFulfillmentBanner = ({ logoText }: { logoText: string }) => (
  <TlExpressPoweredBy poweredByText={logoText} small />
);
