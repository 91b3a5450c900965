#pragma once

#include <string_view>

/// In no layout today. For a tool that writes the source of a config table's row: its patterns.
struct ScriptStringModule {
    /// Description, type and name of one field.
    static constexpr std::string_view fieldFormat = "    {1} {2}{{}};  // {0}\n";
    static constexpr std::string_view classModule = "struct #ScriptName# : Row<#ScriptName#> {\n#Content#};\n";
    static constexpr std::string_view eventFormat =
        "TableDataMgr::Event_LoadTable.Add([](const std::string& name) {{ return ResMgr::Load<TextFile>(name)->text; "
        "}});\n";
    static constexpr std::string_view eventMoudleStatus = "GlobalVariable::GetGameState() == GameState::EventTemplate";
    static constexpr std::string_view eventTablePrefixName = "EventTemplate";
};
