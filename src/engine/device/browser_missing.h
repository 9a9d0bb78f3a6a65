#pragma once

// A page was to be opened, and nothing here can show it.
struct BrowserMissing {};
