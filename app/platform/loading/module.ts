import type { FeatureModule } from '../../shell/services';
import { LoadingModule } from './loadingModule';

export const loadingModule: FeatureModule = {
  name: 'loading',
  services: { loadingModule: () => new LoadingModule() },
};
