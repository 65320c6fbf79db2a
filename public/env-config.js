// Replaced by each deployment with the URLs and the version of its environment.
window._env_ = { webUrl: location.origin, mobileApiPath: `${location.origin}/api/v2` };
