/*
 * Lists the times of a recipe and, except on phones, its servings. The phone layout passes the
 * servings to `RecipeIngredients` instead.
 */
import { observer } from 'mobx-react-lite';
import { secondsToHoursMins } from '../../../../shared/filters/dates';
import type { Recipe } from '../../../../shared/records/recipe';
import { useServices } from '../../../../shell/services';
import { texts } from '../texts';

/** Preparation times and number of servings. */
export const RecipeMeta = observer(function RecipeMeta({ prepInfo }: { prepInfo: Recipe['preparation_information'] }) {
  const { isMobile } = useServices().mobileService;
  const { cook, prep, readyIn, servings } = texts.recipe;
  // The times are in seconds. The defaults replace only undefined values.
  const { preparation_time = 0, cook_time = 0, total_time = 0, serving_size } = prepInfo;
  // Total and preparation time are listed even at 0, but cooking time only above 0. With 3600, 900
  // and 0 seconds there are two rows. The labels also serve as React keys, so they must differ
  // from each other.
  const times: [name: string, seconds: number][] = [
    [readyIn, total_time],
    [prep, preparation_time],
    ...(cook_time > 0 ? ([[cook, cook_time]] as [string, number][]) : []),
  ];
  const colon = isMobile ? '' : ':';
  return (
    <dl className="recipe-meta">
      {times.map(([name, seconds]) => (
        <div key={name}>
          <dt>
            {name}
            {colon}
          </dt>
          <dd>
            <time dateTime={secondsToHoursMins(seconds, { toDateTime: true })}>
              {secondsToHoursMins(seconds, { shortenWords: isMobile })}
            </time>
          </dd>
        </div>
      ))}
      {!isMobile && (
        <div>
          <dt>{servings}:</dt>
          <dd>{serving_size}</dd>
        </div>
      )}
    </dl>
  );
});
