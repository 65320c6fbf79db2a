import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { useServices } from '../../shell/services';
import { themeStyle } from './themeTokens';
import './base.css';
import './tokens.css';

/** Applies the configured theme to the whole document, including dialogs outside of the storefront's root element. */
export const TesselThemeProvider = observer(function TesselThemeProvider({ children }: { children: ReactNode }) {
  const { config } = useServices();
  return (
    <>
      <style>{themeStyle(config)}</style>
      {children}
    </>
  );
});
