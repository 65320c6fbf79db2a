import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { useServices } from '../../shell/services';
import { themeStyle } from './themeTokens';
import './base.css';
import './tokens.css';

/** Puts the theme of the configuration on the whole page, with what stands outside of the storefront's own element. */
export const TesselThemeProvider = observer(function TesselThemeProvider({ children }: { children: ReactNode }) {
  const { config } = useServices();
  return (
    <>
      <style>{themeStyle(config)}</style>
      {children}
    </>
  );
});
