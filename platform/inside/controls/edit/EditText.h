#pragma once

#include <string>
#include <string_view>
#include <vector>

// A part of a text, in bytes.
struct TextRange {
    int start = 0;
    int end = 0;
    int Length() const { return end - start; }
    bool IsEmpty() const { return start == end; }
    bool operator==(const TextRange&) const = default;
};

// The text of an edit field with its selection, limit and undo. Positions count bytes. It holds whole characters only, and no
// position ever lies inside a character or a line end.
class EditText {
public:
    const std::string& Text() const { return m_text; }
    int Length() const { return static_cast<int>(m_text.size()); }
    std::string_view Part(TextRange range) const;
    void SetText(std::string_view text);  // without a limit; forgets what could be undone

    TextRange Selection() const;
    std::string_view SelectedText() const { return Part(Selection()); }
    int Caret() const { return m_caret; }
    int Anchor() const { return m_anchor; }
    void Select(int anchor, int caret);

    int Before(int position) const;  // where the character before the position starts
    int After(int position) const;
    int WordBefore(int position) const;
    int WordAfter(int position) const;  // the next word's start
    TextRange WordAt(int position) const;

    void SetLimit(int bytes) { m_limit = bytes; }  // 0: none
    int Limit() const { return m_limit; }

    // In place of the selection, as many whole characters as the limit leaves room for; false when some had to stay out.
    bool Replace(std::string_view text);
    void Erase(TextRange range);

    bool CanUndo() const { return !m_done.empty(); }
    bool CanRedo() const { return !m_undone.empty(); }
    void Undo();
    void Redo();
    void ForgetUndo();

private:
    struct Change {
        int position;
        std::string removed;
        std::string inserted;
    };
    void Apply(const Change& change);
    void Remember(Change change);
    bool Continues(const Change& last, const Change& next) const;
    int Whole(int position) const;

    std::string m_text;
    int m_anchor = 0;
    int m_caret = 0;
    int m_limit = 0;
    std::vector<Change> m_done;
    std::vector<Change> m_undone;
    bool m_isTyping = false;  // the next change may belong to the last one
};
