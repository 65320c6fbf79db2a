// The phone app brings a file of this name with its own bridge.
