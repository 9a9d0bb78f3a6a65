#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/world.h"
#include "engine/widgets/text_list.h"

// A log for the whole run. Its lines wait in memory until SaveLog writes them to a file.
class Log : public Component {
public:
    static inline Ref<Log> Instance;
    enum State { kReceive, kSend, kAction, kCalc };

    void AddLog(int state, std::string_view text);
    // Throws when the file cannot be written; the lines are kept then.
    void SaveLog();

    void OnCreate() override;

private:
    std::vector<std::string> l_strLog;
    std::string logPath;
};

// A general log file. Nothing is written before a QZLogger exists.
class QZLogger : public MonoSingleton<QZLogger> {
public:
    std::string path = "/logFiles.txt";
    std::string Path() const;
    static void Log(std::string_view content);

    void OnCreate() override { object->KeepAcrossScenes(); }
};

// A list on the screen, to which developers can add log lines.
class DebugLogMgr : public Component {
public:
    static inline Ref<DebugLogMgr> _g_Instance;
    static DebugLogMgr* GetInstance() { return _g_Instance.get(); }

    Ref<Panel> m_panelWindow;
    Ref<TextList> m_textlistMsg;

    void Build() override;
    void OnCreate() override { _g_Instance = this; }
    void OnStart() override;
};
