/*
 * Runs the game server as a program: it turns the command line into ServerOptions, starts a
 * GameServer, prints its two ports and keeps it alive. With --control the server lives until the
 * standard input ends, otherwise until a signal ends the process. An exception after parsing is
 * printed as an error and gives exit code 1.
 */
#include <unistd.h>

#include <CLI/CLI.hpp>
#include <iostream>

#include "engine/base/clock.h"
#include "server/game_server.h"

int main(int count, char** words) {
    ServerOptions options;
    std::string garden, language;
    bool isNormal = false, isControlled = false;
    CLI::App app("The game server, for playing alone and for tests");
    // If an option is repeated, the last value wins. Options copy these defaults when they are
    // added, so this must come before them.
    app.option_defaults()->take_last();
    app.add_option("--data", options.data, "folder of the saves")->required();
    app.add_option("--content", options.content, "the game's content folder")
        ->required()
        ->check(CLI::ExistingDirectory);
    app.add_option("--game", options.gamePort, "port of the game; 0: any free port")->check(CLI::Range(65535));
    app.add_option("--http", options.httpPort, "port of the web pages; 0: any free port")->check(CLI::Range(65535));
    app.add_flag("--normal", isNormal, "clients behave as for players, not as in an app store's review");
    app.add_option("--packs", options.packs, "folder of the asset packs that clients download; needs --normal");
    app.add_flag("--veteran", options.isVeteran,
                 "new players begin at level 20, past all guides, with creatures and currencies");
    app.add_option("--garden", garden, "new players begin in this garden, which scripts/make-veteran has written");
    app.add_flag("--no-guides", options.skipsGuides, "new players see no guide");
    app.add_option("--language", language, "language of the server's texts: English, or else Chinese");
    app.add_option("--nonsense", options.nonsenseSeed,
                   "damages one field in most replies and pushes, chosen by this seed");
    // The function runs during parsing, so the clock is already set when the server is created
    // below.
    app.add_option_function<std::int64_t>("--date", &ClockControl::SetDate,
                                          "where the server's clock begins, in milliseconds since 1970");
    app.add_flag("--control", isControlled,
                 "runs control commands from the standard input until it ends; \"help\" lists them");
    app.add_flag("--web-control", options.obeysWeb, "runs the same commands from web requests: /control/swallow+2");
    // Returns from main on a wrong option and also after --help, so nothing below runs in either
    // case.
    CLI11_PARSE(app, count, words);
    options.isReview = !isNormal;
    options.isEnglish = language == "English";
    if (options.isVeteran) options.vipPoints = 1360;  // VIP 3, which unlocks fights in the arena

    try {
        // required() only demands that the option is there; an empty text still gets past it.
        if (options.data.empty()) throw std::runtime_error("--data is empty");
        GameServer server(options);
        // Control answers with a text, and for this command any text counts as a failure. It runs
        // before the ports are printed, so whoever waits for that line finds the garden in place.
        const std::string wrong = garden.empty() ? "" : server.Control("garden " + garden);
        if (!wrong.empty()) throw std::runtime_error(wrong);
        // std::endl flushes, so a program that reads this through a pipe gets the ports
        // immediately.
        std::cout << "game " << server.GamePort() << " http " << server.HttpPort() << std::endl;
        // isControlled is tested first, so without --control nothing is read from the standard
        // input.
        for (std::string line; isControlled && std::getline(std::cin, line);) {
            std::cout << server.Control(line) << std::endl;
        }
        if (!isControlled) pause();
    } catch (const std::exception& error) {
        std::cerr << error.what() << std::endl;
        return 1;
    }
}
