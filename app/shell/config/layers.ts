type Entries = Record<string, unknown>;

const isRecord = (value: unknown): value is Entries =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const VARIANT = ':env=';

/**
 * The layer as it reads in a mode: where "name:env=mode" stands beside "name", a record is laid over the plain one and
 * any other value takes its place. Entries of other modes are left out.
 */
export function handleMeta<Layer>(layer: Layer, mode: string): Layer {
  if (Array.isArray(layer)) return layer.map((entry) => handleMeta(entry, mode)) as Layer;
  if (!isRecord(layer)) return layer;
  const plain: Entries = {};
  const variants: Entries = {};
  for (const [key, value] of Object.entries(layer)) {
    const [name = key, variantMode] = key.split(VARIANT);
    if (!key.includes(VARIANT)) plain[name] = handleMeta(value, mode);
    else if (variantMode === mode) variants[name] = handleMeta(value, mode);
  }
  return mergeConfigs(plain, variants) as Layer;
}

/** Lays a layer over a configuration. Only the keys that it names change; records are merged, lists replaced whole. */
export function mergeConfigs<Config extends object>(config: Config, layer: object): Config {
  const target = config as Entries;
  for (const [key, value] of Object.entries(layer)) target[key] = merged(target[key], value);
  return config;
}

/** A new record, so that nobody who holds the old one sees it change. */
const merged = (under: unknown, over: unknown) =>
  isRecord(under) && isRecord(over) ? mergeConfigs({ ...under }, over) : over;
