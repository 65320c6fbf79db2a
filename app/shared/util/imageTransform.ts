/*
 * Turns image URLs into requests to an external image service, and returns them unchanged until
 * that service is configured and enabled. The chosen plugin gets the base address and defaults
 * once; the function it returns then serves each later call.
 */
import type { Services } from '../../shell/services';

interface TransformOptions {
  quality?: string;
  format?: string;
  devicePixelRatio?: number;
  width?: number;
  height?: number;
  crop?: string;
}

type TransformImageUrl = (url: string, options?: TransformOptions) => string;

const PREFIXES = { quality: 'q_', format: 'f_', devicePixelRatio: 'dpr_', width: 'w_', height: 'h_', crop: 'c_' };

const plugins: Record<string, (base: string, defaults: TransformOptions) => TransformImageUrl> = {
  cloudinary(base, options) {
    const defaults = { quality: 'auto:eco', format: 'auto', devicePixelRatio: window.devicePixelRatio, ...options };
    return (url, overrides) => {
      // Later spreads win: call over configuration over built-in values. An option passed as
      // `undefined` overrides its default too and is then dropped from the URL.
      const parts = Object.entries({ ...defaults, ...overrides })
        .filter(([, value]) => value !== undefined)
        .map(([name, value]) => PREFIXES[name as keyof TransformOptions] + value);
      return `${base}/image/fetch/${parts.join(',')}/${url}`;
    };
  },
};

/**
 * Creates a function that returns the URL of a resized image from an external service. Once activated it stays active,
 * even if the configuration changes.
 */
export function createImageTransform({ config }: Services): TransformImageUrl {
  let transform: TransformImageUrl | undefined;
  return (url, options) => {
    // Read at each call, so that enabling the service later takes effect.
    const { imageTransform, imageTransformEnabled, outsideHosts } = config;
    const { id, plugin, options: defaults = {} } = imageTransform ?? {};
    if (imageTransformEnabled && outsideHosts.images && id && plugin)
      transform ??= plugins[plugin]?.(`${outsideHosts.images}/${id}`, defaults);
    return transform ? transform(url, options) : url;
  };
}
