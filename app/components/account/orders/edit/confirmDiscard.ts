import { succeeds } from '../../../../shared/util/succeeds';
import type { Services } from '../../../../shell/services';
import { texts } from './texts';

/** Resolves to true if the shopper discards the changes of a placed order. */
export function confirmDiscard({ errorModalService }: Services) {
  const { discardChanges, discardChangesQuestion, keepEditing } = texts;
  return succeeds(errorModalService.open(discardChangesQuestion, discardChanges, keepEditing, discardChanges));
}
