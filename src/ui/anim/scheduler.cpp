/*
 * Steps many scheduled routines from three engine routines, one for each moment of a frame, and
 * separately runs delayed actions on time that the caller passes in. StartCoroutine takes an id
 * from a pool that the three runners share and hands the package to the runner of its kind. The
 * matching pump then steps it, pass by pass, until it ends, fails, loses its owner or is stopped.
 * These exits go through LetGo, which returns the id to the pool. OnCreate fills the pool, so it
 * has to come before the first StartCoroutine.
 */
#include "ui/anim/scheduler.h"

#include <algorithm>
#include <numeric>

#include "core/state/screen_manager.h"
#include "engine/base/log.h"

namespace {

constexpr float kPhysicsStep = 0.02f;

std::string NameOf(CoKind kind) { return kind == CoKind::None ? "None" : std::to_string(static_cast<int>(kind)); }

}  // namespace

void CoroutinePackageList::Add(int id, std::shared_ptr<CoroutinePackage> package) {
    _dicCopackages[id] = package;
    _listCopackages.push_back(std::move(package));
}

// The map entry supplies the pointer by which the list entry is found. An unknown id changes
// nothing.
void CoroutinePackageList::Remove(int id) {
    if (const auto found = _dicCopackages.extract(id)) std::erase(_listCopackages, found.mapped());
}

void MicroCoroutine::AddCoroutine(CoroutinePackage package) {
    _copackages.push_back(std::make_shared<CoroutinePackage>(std::move(package)));
}

void MicroCoroutine::Run() {
    for (size_t i = 0; i < _copackages.size(); ++i) {
        const auto package = _copackages[i];  // keeps the package until its step is over, even if that removes it
        if (!package) continue;
        // A package without an owner skips this test. If an owner was given but is gone, the
        // routine is dropped before it can take another step.
        if (package->Owner && !*package->Owner) {
            LetGo(i, nullptr);
            continue;
        }
        // A true result means that the routine has more to do. The slot is read again because the
        // step may have removed its own routine, which LetGo has then already dealt with.
        if (package->Coroutine.step() || !_copackages[i]) continue;
        LetGo(i, package->Coroutine.Failed() ? &CoroutinePackage::ForceStopOperation
                                             : &CoroutinePackage::FinishGracefullyOperation);
    }
    std::erase(_copackages, nullptr);
}

void MicroCoroutine::Clear() {
    // Entries are emptied, not erased, so that the indexes of a pass that is under way stay valid.
    // The count is taken first, which leaves out routines that a stop call adds.
    for (size_t i = 0, count = _copackages.size(); i < count; ++i) LetGo(i, &CoroutinePackage::ForceStopOperation);
}

bool MicroCoroutine::Remove(int uniqueID) {
    const auto found = std::find_if(_copackages.begin(), _copackages.end(),
                                    [=](const auto& package) { return package && package->UniqueID == uniqueID; });
    if (found == _copackages.end()) return false;
    LetGo(found - _copackages.begin(), &CoroutinePackage::ForceStopOperation);
    return true;
}

void MicroCoroutine::LetGo(size_t index, Call CoroutinePackage::*operation) {
    // Emptying the slot before any call means that a nested Remove or Clear can't release the same
    // id a second time.
    const auto package = std::exchange(_copackages[index], nullptr);
    if (!package) return;
    OnReleaseCoroutineID(package->UniqueID);  // comes first, because the operation may reset the manager
    if (operation) Guarded("scheduler", (*package).*operation);
}

CoroutineManager::CoroutineManager() {
    for (auto* runner : {&_updateMicroCoroutine, &_fixedUpdateMicroCoroutine, &_endOfFrameMicroCoroutine})
        runner->OnReleaseCoroutineID = [this](int uniqueID) { OnReleaseCoroutineID(uniqueID); };
}

void CoroutineManager::OnCreate() {
    // A further manager stays idle: its pool is empty, so its StartCoroutine throws.
    if (instance) return;
    instance = this;
    On<TableOpens>(&CoroutineManager::ClearCoroutines);
    ClearCoroutines();
}

StartCoroutineResult CoroutineManager::StartCoroutine(CoKind coKind, CoroutinePackage coPackage) {
    // Looked up before an id is taken, so that a wrong kind throws without using one up.
    MicroCoroutine& runner = RunnerOf(coKind);
    if (_uniqueIDPool.empty()) throw std::length_error("too many scheduled routines");
    // Ids leave at the front and return at the back, so a freed id is reused as late as possible
    // and an old result is unlikely to match a newer routine.
    coPackage.UniqueID = _uniqueIDPool.front();
    _uniqueIDPool.pop_front();
    const StartCoroutineResult result{coPackage.UniqueID, coKind};
    runner.AddCoroutine(std::move(coPackage));
    return result;
}

bool CoroutineManager::StopCoroutine(StartCoroutineResult result) {
    return RunnerOf(result.CoKind).Remove(result.UniqueID);
}

void CoroutineManager::StopAllCoroutine() {
    _updateMicroCoroutine.Clear();
    _fixedUpdateMicroCoroutine.Clear();
    _endOfFrameMicroCoroutine.Clear();
}

// The order matters. Stopping the routines pushes their ids back, so the pool is rewritten to 0 to
// 1999 afterwards; the other way round it would hold duplicates. StopAll ends the old pumps before
// new ones start, or each runner would make several passes a frame.
void CoroutineManager::ClearCoroutines() {
    StopAllCoroutine();
    StopAll();
    _uniqueIDPool.resize(_poolCount);
    std::iota(_uniqueIDPool.begin(), _uniqueIDPool.end(), 0);
    Start(PumpPhysics());
    Start(PumpFrames());
    Start(PumpEnds());
}

MicroCoroutine& CoroutineManager::RunnerOf(CoKind coKind) {
    switch (coKind) {
        case CoKind::Update:
            return _updateMicroCoroutine;
        case CoKind::WaitFIxedUpdate:
            return _fixedUpdateMicroCoroutine;
        case CoKind::WaitEndOfFrame:
            return _endOfFrameMicroCoroutine;
        default:
            throw std::invalid_argument("CoKind arguement Error : " + NameOf(coKind) + "is not unknown argument");
    }
}

Routine CoroutineManager::PumpFrames() {
    for (;;) {
        co_await NextFrame();
        _updateMicroCoroutine.Run();
    }
}

Routine CoroutineManager::PumpPhysics() {
    for (float passed = 0;;) {
        co_await NextFrame();
        // Time left over is carried into the next frame: 0.05 seconds give two passes and leave
        // 0.01, while a short frame may give none.
        for (passed += Clock::Step(); passed >= kPhysicsStep; passed -= kPhysicsStep) _fixedUpdateMicroCoroutine.Run();
    }
}

Routine CoroutineManager::PumpEnds() {
    for (;;) {
        co_await EndOfFrame();
        _endOfFrameMicroCoroutine.Run();
    }
}

void DelayMethodPackage::SetMethodAndDelayTime(Call action, float time) {
    _implementMethodOperation = std::move(action);
    _delayTime = time;
}

bool DelayMethodPackage::ImplementDelayMethod(float deletaTime) {
    _delayCount += deletaTime;
    // With a delay of 1 and updates of 0.4, the count goes 0.4, 0.8, 1.2 and the action runs on
    // the third. A delay of 0 runs on the first update.
    if (_delayTime > _delayCount) return false;
    Guarded("delayed action", _implementMethodOperation);
    return true;
}

std::shared_ptr<DelayMethodPackage> DelayMethod::SetMethodAndDelayTime(Call action, float time) {
    auto package = std::make_shared<DelayMethodPackage>();
    package->SetMethodAndDelayTime(std::move(action), time);
    return Packagelist.emplace_back(std::move(package));
}

void DelayMethod::Update(float deletaTime) {
    // An action may change the list.
    for (size_t i = Packagelist.size(); i-- > 0;) {
        // Walking backwards keeps the entries still to come in place when the current one is
        // erased, and runs the newest due action first. An action may have shortened the list
        // below this index.
        if (i >= Packagelist.size()) continue;
        const auto package = Packagelist[i];
        // Erased by value, because the action may have moved the package to another index. The
        // local pointer keeps it alive until then.
        if (package->ImplementDelayMethod(deletaTime)) std::erase(Packagelist, package);
    }
}
