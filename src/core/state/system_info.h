#pragma once
#include <string_view>

#include "engine/widgets/label.h"
#include "engine/widgets/sprite.h"

// Icons that show how the device is connected to the network. Hidden at first.
class cSystemInfo : public Component {
public:
    static inline Ref<cSystemInfo> _g_Instance;
    static cSystemInfo* GetInstance() { return _g_Instance.get(); }

    Ref<Label> m_Test;
    Ref<Sprite> m_sprSignal, m_sprNetwork;

    // Takes the type of connection, the Wi-Fi level and the mobile network's level, such as "WIFI/3/0".
    void SetSystemInfo(std::string_view strSystemInfo);

    void Build() override;
    void OnCreate() override;
    void OnStart() override { object->SetActive(false); }
};
