/** Leads from links that open the phone app to their pages. None is known yet. */
export class UniversalLinksService {
  didLaunchAppFromLink(_link: { url: string; host?: string }) {}
}
