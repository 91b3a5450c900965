#pragma once

#include <string_view>

/// Text patterns for a tool that generates the source of a config table's row. Nothing uses them at present.
struct ScriptStringModule {
    /// One field. The arguments are its description, type and name.
    static constexpr std::string_view fieldFormat = "    {1} {2}{{}};  // {0}\n";
    static constexpr std::string_view classModule = "struct #ScriptName# : Row<#ScriptName#> {\n#Content#};\n";
    static constexpr std::string_view eventFormat =
        "TableDataMgr::Event_LoadTable.Add([](const std::string& name) {{ return ResMgr::Load<TextFile>(name)->text; "
        "}});\n";
    static constexpr std::string_view eventMoudleStatus = "GlobalVariable::GetGameState() == GameState::EventTemplate";
    static constexpr std::string_view eventTablePrefixName = "EventTemplate";
};
