#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "core/web/palun_json.h"

// Settings of this run, such as which servers it talks to and as what kind of device.
struct LaunchSettings {
    static inline std::string cipherKey, cipherIv;  // 32 and 16 bytes
    static inline bool tienlenSolo = false;         // whether game 41 is Tien Len for two, not Zivized
    // number of words on the command line, with the program's name but without the options that Start takes
    static inline size_t arguments = 1;

    // Takes "--settings FILE" and "--data DIR" out of the arguments and applies them. Its error messages are for the
    // person who started the client.
    static void Start(std::vector<std::string>& arguments);
    // Applies a settings file. It may name another file as its "base", relative to its own folder, and hold only what
    // differs. The base may have a base, too.
    static void Load(const std::string& file);
    static void Apply(std::string_view json) { Apply(JsonText::Read(json)); }
    // All settings by their names.
    static inline JsonText all;
    static bool IsOn(std::string_view name) { return all[name] == "true" || all[name] == "yes"; }

private:
    static void Apply(std::optional<JsonText> settings);
};
