#pragma once
#include <string_view>

#include "engine/widgets/label.h"
#include "engine/widgets/sprite.h"

// The icons that tell how the device reaches the network. Hidden until somebody shows them.
class cSystemInfo : public Component {
public:
    static inline Ref<cSystemInfo> _g_Instance;
    static cSystemInfo* GetInstance() { return _g_Instance.get(); }

    Ref<Label> m_Test;
    Ref<Sprite> m_sprSignal, m_sprNetwork;

    // "WIFI/3/0": connection, level of the local network, level of the mobile one.
    void SetSystemInfo(std::string_view strSystemInfo);

    void Build() override;
    void OnCreate() override;
    void OnStart() override { object->SetActive(false); }
};
