#pragma once

#include <boost/describe/enum.hpp>
#include <map>
#include <string>

/// How payments in the pretend store end.
enum class PretendPayment : int { Ask, Succeed, Cancel, Fail, Hang };
BOOST_DESCRIBE_ENUM(PretendPayment, Ask, Succeed, Cancel, Fail, Hang)

/// The store on desktop computers, which charges nothing. Like a real store, it saves each paid ticket until the game
/// confirms that the goods have arrived. It sends the receipt to the web server; only the stand-in server accepts such
/// receipts.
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
