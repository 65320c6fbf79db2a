// Written anew by each deployment: where the shop is, and which build this is.
window._env_ = { webUrl: location.origin, mobileApiPath: `${location.origin}/api/v2` };
