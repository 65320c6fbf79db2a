/*
 * Registers the tags service, built from the shared services object.
 */
import type { FeatureModule } from '../../../shell/services';
import { TagsService } from './tagsService';

export const tagsModule: FeatureModule = {
  name: 'tagsServicesModule',
  services: { tagsService: (services) => new TagsService(services) },
};
