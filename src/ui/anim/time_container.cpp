/*
 * Runs timers whose bodies are counted by their holders and go back to a pool instead of being
 * deleted. A timer stands in the list of its group from Setup until Complete, so that Clear with
 * an id can finish it from outside; the routine that steps it then finds it done. When the last
 * holder goes, Drop also calls Complete, so a pooled body is in no list.
 */
#include "ui/anim/time_container.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/ref.h"

TimeContainer::TimeContainer(std::string id, float time) {
    if (st_pool.empty()) {
        body_ = new Body;
    } else {
        body_ = st_pool.back();
        st_pool.pop_back();
    }
    Hold();
    // A body from the pool may still have m_cancel set, which Setup does not reset.
    Clear();
    Setup(std::move(id), time);
}

TimeContainer::Body& TimeContainer::operator*() const {
    if (!body_) throw GoneError();
    return *body_;
}

void TimeContainer::Drop() {
    if (!body_ || --body_->holders > 0) return;
    Complete();
    st_pool.push_back(body_);
}

void TimeContainer::Setup(std::string id, float time) {
    Complete();
    Body& body = **this;
    body.t = time > 0 ? 0 : 1;
    body.time = time;
    body._id = std::move(id);
    body.list = &st_allList[body._id];
    body.list->push_back(&body);
}

void TimeContainer::Reset() {
    if (!(*this)->m_cancel) Setup(body_->_id, body_->time);
}

void TimeContainer::Cancel() {
    (*this)->m_cancel = true;
    body_->t = 1;
}

void TimeContainer::Complete() {
    if (!body_) return;
    if (auto* list = std::exchange(body_->list, nullptr)) list->erase(std::find(list->begin(), list->end(), body_));
}

void TimeContainer::Clear() {
    (*this)->t = 0;
    body_->time = 1;
    body_->_id.clear();
    body_->m_cancel = false;
}

float TimeContainer::Step() {
    Body& body = **this;
    // With a time of 2 seconds and a frame of 0.5, t grows by 0.25.
    body.t = body.time > 0 ? body.t + Clock::Step() / body.time : 1;
    return Done() ? 1 : body.t;
}

void TimeContainer::Clear(const std::string& id) {
    const auto group = st_allList.find(id);
    if (group == st_allList.end()) return;
    // The timers are only marked and stay in the list, so the loop is not disturbed.
    for (Body* body : group->second) {
        body->t = 1;
        body->m_cancel = true;
    }
}

void TimeContainer::AllClear() {
    for (const auto& [id, list] : st_allList) Clear(id);
}

int TimeContainer::GetCount(const std::string& id) {
    const auto group = st_allList.find(id);
    return group == st_allList.end() ? 0 : static_cast<int>(group->second.size());
}
