// The library's own code, compiled once for all who use it.
#include <asio/impl/src.hpp>
