import type { Services } from '../../shell/services';

interface TransformOptions {
  quality?: string;
  format?: string;
  devicePixelRatio?: number;
  width?: number;
  height?: number;
  crop?: string;
}

type TransformImageUrl = (address: string, options?: TransformOptions) => string;

const PREFIXES = { quality: 'q_', format: 'f_', devicePixelRatio: 'dpr_', width: 'w_', height: 'h_', crop: 'c_' };

const plugins: Record<string, (base: string, defaults: TransformOptions) => TransformImageUrl> = {
  cloudinary(base, options) {
    const defaults = { quality: 'auto:eco', format: 'auto', devicePixelRatio: window.devicePixelRatio, ...options };
    return (address, own) => {
      const parts = Object.entries({ ...defaults, ...own })
        .filter(([, value]) => value !== undefined)
        .map(([name, value]) => PREFIXES[name as keyof TransformOptions] + value);
      return `${base}/image/fetch/${parts.join(',')}/${address}`;
    };
  },
};

/** Lets a service outside make pictures as small as they show. Once switched on it stays so. */
export function createImageTransform({ config }: Services): TransformImageUrl {
  let transform: TransformImageUrl | undefined;
  return (address, options) => {
    const { imageTransform, imageTransformEnabled, outsideHosts } = config;
    const { id, plugin, options: defaults = {} } = imageTransform ?? {};
    if (imageTransformEnabled && outsideHosts.images && id && plugin)
      transform ??= plugins[plugin]?.(`${outsideHosts.images}/${id}`, defaults);
    return transform ? transform(address, options) : address;
  };
}
