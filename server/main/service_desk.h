#pragma once
#include <functional>
#include <map>
#include <set>
#include <string>

#include "server/main/main_server.h"

// What the services of the players' devices have brought.
struct ServiceBook {
    std::set<std::string> credited;             // orders whose gold was paid out
    std::map<std::string, std::string> photos;  // that players sent, by name
    std::set<std::string> inReview;
};

// Store purchases and own photos, by the numbers of their requests.
using ServiceAnswer = std::function<void(PracticeServer&, Session&, ByteBuffer&)>;
const std::map<int, ServiceAnswer>& ServiceAnswers();
