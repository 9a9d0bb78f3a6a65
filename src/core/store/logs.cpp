/*
 * Collects messages in three places: lines with a time that wait in memory for a log file, text
 * appended at once to a general file, and a list on the screen. AddLog and SaveLog share the
 * waiting lines and the path that OnCreate sets. The list on the screen needs Build before
 * OnStart, because OnStart already adds a line to it.
 */
#include "core/store/logs.h"

#include <fmt/chrono.h>

#include <ctime>

#include "core/state/global_infos.h"
#include "core/store/files.h"

namespace {

// Uses hyphens instead of colons, so that the time can be part of a file name.
std::string TimeForFiles() { return fmt::format("{:%Y-%m-%d-%H-%M-%S}", fmt::localtime(std::time(nullptr))); }

const char* StateWord(int state) {
    switch (state) {
        case Log::kReceive:
            return "\t\treceive\t\t";
        case Log::kSend:
            return "\t\tsend\t\t";
        case Log::kAction:
            return "\t\taction\t\t";
        case Log::kCalc:
            return "\t\tcalc\t\t";
        default:
            return "";
    }
}

}  // namespace

void Log::OnCreate() {
    // A second Log destroys its own object and leaves its path empty, so SaveLog does nothing on
    // it.
    if (Instance) {
        object->Destroy();
        return;
    }
    Instance = this;
    object->KeepAcrossScenes();
    // The game code and login are read once, here; a later change of either does not rename the
    // file.
    logPath = Files::data / fmt::format("gCode{}_{}_{}Log.txt", Files::SafeName(cGlobalInfos::GetGameCode()),
                                        TimeForFiles(), Files::SafeName(cGlobalInfos::GetLoginID()));
}

void Log::AddLog(int state, std::string_view text) {
    l_strLog.push_back(fmt::format("{}\t{}{}", TimeForFiles(), StateWord(state), text));
}

void Log::SaveLog() {
    if (logPath.empty()) return;
    std::string lines;
    for (const auto& line : l_strLog) lines += line + "\n";
    Files::Append(logPath, lines);
    // Comes last, because an exception from Append must skip it.
    l_strLog.clear();
}

std::string QZLogger::Path() const { return Files::data.string() + path; }

void QZLogger::Log(std::string_view content) {
    if (const QZLogger* logger = Instance())
        Files::Append(logger->Path(),
                      fmt::format("[{:%Y-%m-%d %H:%M:%S}]{}\n", fmt::localtime(std::time(nullptr)), content));
}

void DebugLogMgr::Build() {
    constexpr int width = 1200, height = 640;
    m_panelWindow = object->Add<Panel>();
    auto* lines = Object::Make("m_textlistMsg", object)->Add<Label>();
    lines->SetSize(width, height);
    lines->SetFlow(Label::Flow::kWrap);
    m_textlistMsg = lines->object->Add<TextList>();
    m_textlistMsg->SetLabel(lines, height);
}

void DebugLogMgr::OnStart() {
    object->KeepAcrossScenes();
    m_textlistMsg->Add("====== Log Start =====");
}
