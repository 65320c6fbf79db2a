import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { useServices } from '../../../shell/services';
import { SelectorFrame, type SelectorWindowProps } from './selectorFrame';

/** The window of the selector. */
export const ParentShoppingSelector = observer(function ParentShoppingSelector(props: SelectorWindowProps) {
  const services = useServices();
  const [frame] = useState(() => new SelectorFrame(services, props));
  useEffect(() => () => frame.end(), [frame]);
  return <div className="shopping-selector">{frame.shoppingSelectorStage}</div>;
});
