/** Longitude and latitude. */
export type Position = [longitude: number, latitude: number];

/**
 * One town for the sandbox, holding its map position together with the postal codes it answers to.
 */
export interface City {
  name: string;
  province: string;
  /**
   * Longitude comes first here, while the `Place` tuple in stores.ts puts latitude first, so
   * values can't be copied between the two in the same order.
   */
  position: Position;
  /** Prefixes. The first one, padded with zeros, is the default postal code. */
  postalCodes: string[];
  /**
   * Six of the entries below have no streets, so a reader has to cope with `undefined`.
   */
  streets?: string[];
}

/**
 * The names serve as keys for `positionOf`, so each must stay unique and spelled as it is there.
 * Every postal code list starts with a full five-digit code. With '277' ahead of '27701', Durham's
 * default would become a padded prefix instead of a complete code.
 */
export const cities: City[] = [
  {
    name: 'Chapel Hill',
    province: 'NC',
    position: [-79.0558, 35.9132],
    postalCodes: ['27514', '27516', '27517', '27515'],
    streets: ['East Franklin Street', 'Westwood Drive', 'Fordham Boulevard', 'Weaver Dairy Road', 'Estes Drive'],
  },
  {
    name: 'Durham',
    province: 'NC',
    position: [-78.8986, 35.994],
    postalCodes: ['27701', '277'],
    streets: ['Ninth Street', 'Broad Street', 'Club Boulevard', 'Chapel Hill Road', 'Watts Street'],
  },
  {
    name: 'Raleigh',
    province: 'NC',
    position: [-78.6382, 35.7796],
    postalCodes: ['27601', '276'],
    streets: ['Glenwood Avenue', 'Hillsborough Street', 'Oberlin Road', 'Wake Forest Road', 'Cameron Street'],
  },
  {
    name: 'Cary',
    province: 'NC',
    position: [-78.7811, 35.7915],
    postalCodes: ['27511', '27513', '27518', '27519'],
    streets: ['Colonades Way', 'Kildaire Farm Road', 'Harrison Avenue', 'Walnut Street'],
  },
  {
    name: 'Greensboro',
    province: 'NC',
    position: [-79.792, 36.0726],
    postalCodes: ['27401', '274'],
    streets: ['Kathleen Avenue', 'Friendly Avenue', 'Elm Street'],
  },
  {
    name: 'Charlotte',
    province: 'NC',
    position: [-80.8431, 35.2271],
    postalCodes: ['28202', '282'],
    streets: ['Park Road', 'Providence Road', 'Tryon Street', 'Queens Road'],
  },
  {
    name: 'Asheville',
    province: 'NC',
    position: [-82.5515, 35.5951],
    postalCodes: ['28801', '288'],
    streets: ['Hendersonville Road', 'Merrimon Avenue', 'Haywood Road'],
  },
  { name: 'Wilmington', province: 'NC', position: [-77.9447, 34.2257], postalCodes: ['28401', '284'] },
  { name: 'Winston-Salem', province: 'NC', position: [-80.2442, 36.0999], postalCodes: ['27101', '271'] },
  { name: 'Fayetteville', province: 'NC', position: [-78.8784, 35.0527], postalCodes: ['28301', '283'] },
  { name: 'Richmond', province: 'VA', position: [-77.436, 37.5407], postalCodes: ['23219', '232'] },
  { name: 'Columbia', province: 'SC', position: [-81.0348, 34.0007], postalCodes: ['29201', '292'] },
  { name: 'Schenectady', province: 'NY', position: [-73.9396, 42.8142], postalCodes: ['12345', '123'] },
];

/** Coastline from Virginia to Georgia. */
export const coast: Position[] = [
  [-75.6, 37.9],
  [-76.0, 36.9],
  [-75.75, 36.2],
  [-75.47, 35.6],
  [-75.53, 35.22],
  [-76.0, 35.07],
  [-76.53, 34.6],
  [-77.1, 34.64],
  [-77.6, 34.35],
  [-77.96, 33.85],
  [-78.55, 33.86],
  [-79.2, 33.2],
  [-79.9, 32.65],
  [-80.9, 32.0],
  [-81.4, 30.7],
];

/**
 * Matches the name exactly, including case, and takes the first hit. An unknown name raises no
 * error but yields [0, 0], a point in the Atlantic off Africa, so renaming a city would bend its
 * roads there. The result is the array of the city itself, not a copy.
 */
const positionOf = (name: string): Position => cities.find((city) => city.name === name)?.position ?? [0, 0];

/**
 * Each inner array is one road, with its points in order of travel. Roads that meet or run
 * together repeat the same coordinates: [-79.44, 36.06] and [-79.05, 35.98] are in the first two.
 * Move such a point in every road that has it, or the lines come apart.
 */
export const highways: Position[][] = [
  [
    [-84.3, 35.8],
    positionOf('Asheville'),
    [-81.34, 35.73],
    [-80.89, 35.78],
    positionOf('Winston-Salem'),
    positionOf('Greensboro'),
    [-79.44, 36.06],
    [-79.05, 35.98],
    [-78.79, 35.87],
    positionOf('Raleigh'),
    [-78.55, 35.38],
    positionOf('Wilmington'),
  ],
  [
    [-82.4, 34.8],
    positionOf('Charlotte'),
    [-80.47, 35.67],
    positionOf('Greensboro'),
    [-79.44, 36.06],
    [-79.05, 35.98],
    positionOf('Durham'),
    [-78.4, 36.33],
    [-77.45, 37.2],
    positionOf('Richmond'),
  ],
  [
    [-79.8, 34.2],
    [-79.0, 34.62],
    positionOf('Fayetteville'),
    [-78.55, 35.38],
    [-77.8, 35.94],
    [-77.6, 36.6],
    positionOf('Richmond'),
  ],
  [positionOf('Columbia'), positionOf('Charlotte'), [-80.89, 35.78], [-80.7, 36.5], [-80.9, 37.3]],
];
