interface TlExpressSigninProps {
  small?: boolean;
  enableRetailerTheme?: boolean;
}

/** The membership's own place in the window for signing in. This build offers no membership. */
export function TlExpressSignin(_props: TlExpressSigninProps) {
  return null;
}
