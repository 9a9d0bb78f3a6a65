#pragma once

// Announced when a web page could not be opened because no browser can be started.
struct BrowserMissing {};
