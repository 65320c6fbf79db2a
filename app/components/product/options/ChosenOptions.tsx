import { type ConfiguredItem, configLines } from './configurationText';
import { LightBox } from './LightBox';

/** The chosen options of an item in a cart, list or order. Uploaded images open in a dialog. */
export const ChosenOptions = ({ item }: { item: ConfiguredItem }) => (
  <ul className="chosen-options">
    {configLines(item).map(({ id, name, value, image }) => (
      <li key={id}>
        {name}: {image ? <LightBox imageUrl={image.url} imageName={image.name} /> : value}
      </li>
    ))}
  </ul>
);
