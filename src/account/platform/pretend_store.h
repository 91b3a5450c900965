#pragma once

#include <boost/describe/enum.hpp>
#include <map>
#include <string>

/// How a payment in the pretend store ends.
enum class PretendPayment : int { Ask, Succeed, Cancel, Fail, Hang };
BOOST_DESCRIBE_ENUM(PretendPayment, Ask, Succeed, Cancel, Fail, Hang)

/// The store of a computer, which charges nothing. Like a real one it keeps each paid ticket on disk until the game
/// says that the goods have come, and hands its receipt to the web server, which only the stand-in server accepts.
class PretendStore {
public:
    static void ReportUnfinished();
    static void Purchase(const std::string& ticket, const std::string& detailJson, PretendPayment outcome);
    static void Continue(const std::string& ticket);
    static void Delete(const std::string& ticket);
    static void Clear() { Save({}); }

private:
    using Receipts = std::map<std::string, std::string>;  ///< by ticket

    static void Pay(const std::string& ticket, const std::string& receipt);
    static void AskThePlayer(const std::string& ticket, const std::string& receipt, const std::string& question);
    static std::string File();
    static Receipts Load();
    static void Save(const Receipts& receipts);
};
