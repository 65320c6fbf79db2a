import { type ConfiguredItem, configLines } from './configurationText';
import { LightBox } from './LightBox';

/** What was chosen of the options of a product in a cart, list or order. A picture can be looked at. */
export const ChosenOptions = ({ item }: { item: ConfiguredItem }) => (
  <ul className="chosen-options">
    {configLines(item).map(({ id, name, value, image }) => (
      <li key={id}>
        {name}: {image ? <LightBox imageUrl={image.url} imageName={image.name} /> : value}
      </li>
    ))}
  </ul>
);
