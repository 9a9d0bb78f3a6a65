#pragma once
#include <deque>

#include "engine/scene/object.h"

// When a scheduled routine runs: after the per-frame calls, for every physics step, or after drawing.
enum class CoKind { None = -1, Update, WaitFIxedUpdate, WaitEndOfFrame };

// A scheduled routine, with a call for when it is stopped early or fails and one for when it ends by itself.
struct CoroutinePackage {
    Routine Coroutine;
    Call ForceStopOperation, FinishGracefullyOperation;
    std::string Tag;
    std::optional<Ref<Object>> Owner{};  // the routine ends with this object, without either call
    int UniqueID = -1;
};

struct StartCoroutineResult {
    int UniqueID = -1;
    ::CoKind CoKind = CoKind::None;
};

// Packages by id, and in the order in which they were added.
struct CoroutinePackageList {
    std::map<int, std::shared_ptr<CoroutinePackage>> _dicCopackages;
    std::vector<std::shared_ptr<CoroutinePackage>> _listCopackages;

    void Add(int id, std::shared_ptr<CoroutinePackage> package);
    void Remove(int id);
};

// Each pass runs the routines up to their next wait. Any wait ends with the next pass, however long it should be.
class MicroCoroutine {
public:
    std::function<void(int uniqueID)> OnReleaseCoroutineID;

    void AddCoroutine(CoroutinePackage package);
    // Makes one pass. Routines that are added meanwhile take part.
    void Run();
    void Clear();
    bool Remove(int uniqueID);

private:
    void LetGo(size_t index, Call CoroutinePackage::*operation);

    // Removed entries are null until the end of the current or next pass.
    std::vector<std::shared_ptr<CoroutinePackage>> _copackages;
};

// Runs up to 2000 routines with only three of the engine's.
class CoroutineManager : public Component {
public:
    static inline Ref<CoroutineManager> instance;

    CoroutineManager();
    void OnCreate() override;

    StartCoroutineResult StartCoroutine(CoKind coKind, CoroutinePackage coPackage);
    // Stops a routine. Returns false if it is already over.
    bool StopCoroutine(StartCoroutineResult result);
    void StopAllCoroutine();
    // Stops all routines and counts ids from 0 again.
    void ClearCoroutines();
    void OnReleaseCoroutineID(int uniqueID) { _uniqueIDPool.push_back(uniqueID); }

private:
    static constexpr int _poolCount = 2000;

    MicroCoroutine& RunnerOf(CoKind coKind);
    Routine PumpFrames();
    Routine PumpPhysics();
    Routine PumpEnds();

    std::deque<int> _uniqueIDPool;
    MicroCoroutine _updateMicroCoroutine, _fixedUpdateMicroCoroutine, _endOfFrameMicroCoroutine;
};

// An action that runs as soon as enough time has been counted for it.
struct DelayMethodPackage {
    Call _implementMethodOperation;
    float _delayTime = 0, _delayCount = 0;

    void SetMethodAndDelayTime(Call action, float time);
    // Counts this time, and runs the action if it is due. Returns whether it was.
    bool ImplementDelayMethod(float deletaTime);
};

// Delayed actions, for which only the time given to Update counts.
class DelayMethod {
public:
    static inline std::vector<std::shared_ptr<DelayMethodPackage>> Packagelist;

    static std::shared_ptr<DelayMethodPackage> SetMethodAndDelayTime(Call action, float time);
    static void Update(float deletaTime);
};
