type Entries = Record<string, unknown>;

const isRecord = (value: unknown): value is Entries =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const VARIANT = ':env=';

/**
 * Resolves the keys "name:env=mode" of a layer for one mode: records are merged into the plain value, other values
 * replace it. Drops keys of other modes.
 */
export function resolveVariants<Layer>(layer: Layer, mode: string): Layer {
  if (Array.isArray(layer)) return layer.map((entry) => resolveVariants(entry, mode)) as Layer;
  if (!isRecord(layer)) return layer;
  const plain: Entries = {};
  const variants: Entries = {};
  for (const [key, value] of Object.entries(layer)) {
    const [name = key, variantMode] = key.split(VARIANT);
    if (!key.includes(VARIANT)) plain[name] = resolveVariants(value, mode);
    else if (variantMode === mode) variants[name] = resolveVariants(value, mode);
  }
  return mergeConfigs(plain, variants) as Layer;
}

/** Merges a layer into a configuration, which is changed. Nested records are merged, arrays are replaced. */
export function mergeConfigs<Config extends object>(config: Config, layer: object): Config {
  const target = config as Entries;
  for (const [key, value] of Object.entries(layer)) target[key] = mergeValues(target[key], value);
  return config;
}

/** Copies the nested record, because the old one may be in use elsewhere. */
const mergeValues = (base: unknown, override: unknown) =>
  isRecord(base) && isRecord(override) ? mergeConfigs({ ...base }, override) : override;
