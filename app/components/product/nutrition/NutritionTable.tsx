/*
 * Draws the nutrients of a recipe as a list two levels deep. `NutritionTable` walks the nutrients
 * and their children and passes both kinds to `NutrientRow`, which formats one name with its
 * amount. The phone check and the filled-in serving text come from the services.
 */
import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import './nutrition.css';
import { texts } from './texts';

interface Amount {
  name: string;
  /**
   * An empty string means that there is no amount to show.
   */
  quantity: string | number;
  uom?: string | null;
}

export interface Nutrient extends Amount {
  children?: Amount[];
}

/** The nutrients of a recipe, with their components as sublists. */
export const NutritionTable = observer(function NutritionTable({ nutrients }: { nutrients?: Nutrient[] }) {
  const { lang, mobileService } = useServices();
  const { nutritionInformation: title, nutritionInformationServing } = texts;
  // Must stay below `useServices`, because hooks have to run in the same order on every render.
  if (!nutrients?.length) return null;
  return (
    <div className="nutrition-table">
      {!mobileService.isMobile && <h2>{title}</h2>}
      <p>{lang.templateAsString(nutritionInformationServing, { title })}</p>
      <ul>
        {nutrients.map((nutrient) => (
          <li key={nutrient.name}>
            <NutrientRow {...nutrient} isMain />
            {nutrient.children && nutrient.children.length > 0 && (
              <ul>
                {nutrient.children.map((part) => (
                  <li key={part.name}>
                    <NutrientRow {...part} />
                  </li>
                ))}
              </ul>
            )}
          </li>
        ))}
      </ul>
    </div>
  );
});

/**
 * A quantity of '10' with the unit 'MG' reads "10mg". The comparison with an empty string, instead
 * of a test for truthiness, keeps the number 0 visible.
 */
function NutrientRow({ name, quantity, uom, isMain }: Amount & { isMain?: boolean }) {
  return (
    <div className="nutrition-row">
      {isMain ? <strong>{name}</strong> : <span>{name}</span>}
      {quantity !== '' && (
        <span>
          {quantity}
          {uom?.toLowerCase()}
        </span>
      )}
    </div>
  );
}
