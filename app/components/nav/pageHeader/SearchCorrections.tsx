import { observer } from 'mobx-react-lite';
import { StateLink } from '../../../shell/StateLink';
import type { PageHeaderProps } from './PageHeader';
import { texts } from './texts';

/** Shows that the search term was corrected, with a link to search for the original one. */
export const SearchCorrections = observer(function SearchCorrections(props: PageHeaderProps) {
  const {
    initialSearchTerm,
    isSpellCorrected,
    searchReformulationText,
    searchSpellCorrectionDisabledSref: sref,
  } = props;
  return (
    <>
      {searchReformulationText && <p>{searchReformulationText}</p>}
      {isSpellCorrected && sref && (
        <p>
          {texts.searchSpellCorrectionDisabled}{' '}
          <StateLink to={sref.state} params={sref.params}>
            "{initialSearchTerm}"
          </StateLink>
        </p>
      )}
    </>
  );
});
