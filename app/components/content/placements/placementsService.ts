import type { Placement } from '../../../shared/records/placement';

declare module '../../../shell/services' {
  interface Services {
    placementsService: PlacementsService;
  }
}

/** What the retailer puts into the places of the shop's pages. */
export class PlacementsService {
  async getFeaturedDepartments(_force?: boolean): Promise<Placement[]> {
    return [];
  }
  handleImagePlacementClick(_placement: Placement, _location: string, _position?: number) {}
}
