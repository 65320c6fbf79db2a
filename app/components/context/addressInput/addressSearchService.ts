import type { Services } from '../../../shell/services';

/** An address that the shopper has picked from the suggestions; empty when it can't be placed on a map. */
export interface AutocompleteAddress {
  address1?: string;
  city?: string;
  province?: string;
  province_short?: string;
  postal_code?: string;
}

interface Place {
  address_components?: { long_name: string; short_name: string; types: string[] }[];
  geometry?: { location?: unknown };
}

interface PlacesWidget {
  addListener(event: 'place_changed', listener: () => void): { remove: () => void };
  getPlace(): Place;
}

declare global {
  interface Window {
    google?: { maps: { places: { Autocomplete: new (input: HTMLInputElement, options: object) => PlacesWidget } } };
  }
}

/** Completes addresses with the places library. Its code is fetched with the first field that asks for it. */
export class AddressSearchService {
  readonly sdkLoaded: Promise<void>;

  constructor({ config, utilService }: Services) {
    const { googlePlacesAPIKey: key, outsideHosts } = config;
    const query = new URLSearchParams({ key, libraries: 'places' });
    // Without the service nothing is ever suggested.
    this.sdkLoaded = outsideHosts.places
      ? utilService.loadScript(`${outsideHosts.places}/maps/api/js?${query}`)
      : new Promise(() => {});
  }

  /** Returns what ends the calls. */
  addAutoCompleteWidget(input: HTMLInputElement, callback?: (address: AutocompleteAddress) => void) {
    const { google } = window;
    if (!google) return () => {};
    const widget = new google.maps.places.Autocomplete(input, {
      types: ['address'],
      componentRestrictions: { country: 'us' },
      fields: ['address_components', 'geometry', 'icon', 'name'],
    });
    const listener = widget.addListener('place_changed', () => callback?.(toAddress(widget.getPlace())));
    return () => listener.remove();
  }
}

export function toAddress({ address_components = [], geometry }: Place): AutocompleteAddress {
  if (!geometry?.location) return {};
  const part = (type: string) => address_components.find(({ types }) => types.includes(type));
  const province = part('administrative_area_level_1');
  return {
    address1: [part('street_number')?.long_name, part('route')?.long_name].filter(Boolean).join(' '),
    city: (part('locality') ?? part('administrative_area_level_3'))?.long_name,
    province: province?.long_name,
    province_short: province?.short_name,
    postal_code: part('postal_code')?.long_name.slice(0, 5),
  };
}
