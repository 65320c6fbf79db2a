import type { Services } from '../../../shell/services';

/** A selected suggestion. Empty if the library returns no coordinates for it. */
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

/** Address suggestions from the places library, which is loaded when the service is first used. */
export class AddressSearchService {
  readonly sdkLoaded: Promise<void>;

  constructor({ config, utilService }: Services) {
    const { googlePlacesAPIKey: key, outsideHosts } = config;
    const query = new URLSearchParams({ key, libraries: 'places' });
    // Without a configured host the promise stays pending, so that no suggestions are set up.
    this.sdkLoaded = outsideHosts.places
      ? utilService.loadScript(`${outsideHosts.places}/maps/api/js?${query}`)
      : new Promise(() => {});
  }

  /** Returns a function that removes the listener. */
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
