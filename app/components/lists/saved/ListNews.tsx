import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { LiveRegion } from '../../../shared/kit/VisuallyHidden';
import { useServices } from '../../../shell/services';

/** Says what is added or removed while the page shows. */
export const ListNews = observer(function ListNews() {
  const { notice } = useServices().list;
  const [before] = useState(notice);
  return <LiveRegion>{notice !== before && notice}</LiveRegion>;
});
