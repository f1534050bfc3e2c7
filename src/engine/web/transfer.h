#pragma once
#include <memory>
#include <string>

class Connection;

// One download or upload. It runs as long as somebody holds it, and changes only while Transfers delivers.
class Transfer {
public:
    explicit Transfer(std::unique_ptr<Connection> connection);
    explicit Transfer(std::string localFile);
    ~Transfer();
    Transfer(const Transfer&) = delete;
    Transfer& operator=(const Transfer&) = delete;

    bool done() const { return done_; }
    bool hasBegun() const;                        // false: it waits for others to end
    float progress() const { return progress_; }  // 0 to 1
    // Empty when all went well. A status of 400 and above is an error too; the reply can be read all the same.
    const std::string& error() const { return error_; }
    const std::string& bytes() const { return bytes_; }
    std::string text() const;

private:
    friend class Transfers;
    void readFile();
    void finish(std::string error);

    const std::string localFile_;
    std::string bytes_, error_;
    bool done_ = false;
    float progress_ = 0;
    std::unique_ptr<Connection> connection_;  // none for a local file, and once it is done
};
