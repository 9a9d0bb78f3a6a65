#pragma once

// Announced when a page could not be opened because xdg-open, which starts the browser, can't be run.
struct BrowserMissing {};
