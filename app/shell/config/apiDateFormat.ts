import { platformConfig } from './builtin/platform';

/** Module state, because dates are parsed without services. */
let config: Pick<typeof platformConfig, 'apiDateFormat'> = platformConfig;
export const setDateConfig = (next: typeof config) => {
  config = next;
};

/** Only for `parseApiDate` and `toApiDate`. */
export const getApiDateFormat = () => config.apiDateFormat;
