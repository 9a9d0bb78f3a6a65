#pragma once
#include <deque>

#include "engine/scene/object.h"

// When a scheduled routine is stepped: after the per-frame calls, for every physics step, after drawing.
enum class CoKind { None = -1, Update, WaitFIxedUpdate, WaitEndOfFrame };

// A routine with what is to be done when it was stopped before its end, or when it has ended by itself.
struct CoroutinePackage {
    Routine Coroutine;
    Call ForceStopOperation, FinishGracefullyOperation;
    std::string Tag;
    std::optional<Ref<Object>> Owner{};  // it ends with this object, without the calls
    int UniqueID = -1;
};

struct StartCoroutineResult {
    int UniqueID = -1;
    ::CoKind CoKind = CoKind::None;
};

// Packages by id and in order.
struct CoroutinePackageList {
    std::map<int, std::shared_ptr<CoroutinePackage>> _dicCopackages;
    std::vector<std::shared_ptr<CoroutinePackage>> _listCopackages;

    void Add(int id, std::shared_ptr<CoroutinePackage> package);
    void Remove(int id);
};

// Steps its packages once per pass, in the order in which they came, whatever they ask to wait for.
class MicroCoroutine {
public:
    std::function<void(int uniqueID)> OnReleaseCoroutineID;

    void AddCoroutine(CoroutinePackage package);
    // Those that are added meanwhile take part.
    void Run();
    void Clear();
    bool Remove(int uniqueID);

private:
    void LetGo(size_t index, Call CoroutinePackage::*operation);

    // Those that were let go are none until the next pass is over.
    std::vector<std::shared_ptr<CoroutinePackage>> _copackages;
};

// Steps any number of routines with three of the engine's. The first one that lives is the one in use.
class CoroutineManager : public Component {
public:
    static inline Ref<CoroutineManager> instance;

    CoroutineManager();
    void OnCreate() override;

    StartCoroutineResult StartCoroutine(CoKind coKind, CoroutinePackage coPackage);
    // False when it is over.
    bool StopCoroutine(StartCoroutineResult result);
    void StopAllCoroutine();
    // As new: nothing is scheduled, and ids begin at 0.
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

// An action that waits until enough time was counted for it.
struct DelayMethodPackage {
    Call _implementMethodOperation;
    float _delayTime = 0, _delayCount = 0;

    void SetMethodAndDelayTime(Call action, float time);
    // True when its time has come and the action was run.
    bool ImplementDelayMethod(float deletaTime);
};

// Delayed actions that count only the time that their owner feeds them; those that are due together run newest first.
class DelayMethod {
public:
    static inline std::vector<std::shared_ptr<DelayMethodPackage>> Packagelist;

    static std::shared_ptr<DelayMethodPackage> SetMethodAndDelayTime(Call action, float time);
    static void Update(float deletaTime);
};
