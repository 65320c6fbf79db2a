// Placeholder: the phone app replaces this file with the bridge to its native shell.
