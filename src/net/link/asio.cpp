// Compiles the network library's own code, once for all files that use it.
#include <asio/impl/src.hpp>
