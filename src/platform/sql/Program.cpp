#include "Program.h"

#include "Schema.h"
#include "platform/Literals.h"

Prepared::Prepared(Prepared &&other) noexcept
    : sql(std::move(other.sql)), statement(std::exchange(other.statement, nullptr)), slots(std::move(other.slots)),
      columnTypes(std::move(other.columnTypes))
{
}

namespace {

class Compiler
{
public:
    Compiler(const QString &sql, const QString &database)
        : m_program(std::make_shared<Program>()), m_text(Tokenize(sql), m_program->slots), m_database(database)
    {
    }

    std::shared_ptr<Program> Compile()
    {
        const bool isRoutine
            = m_text.Peek().Is(u"CREATE") && (m_text.Peek(1).Is(u"PROCEDURE") || m_text.Peek(1).Is(u"FUNCTION"));
        if (isRoutine)
            Heading();
        while (m_text.Peek().kind != Token::End) {
            if (!m_text.Accept(u";"))
                Statement(m_program->block);
        }
        return m_program;
    }

private:
    void Heading()
    {
        m_text.Take();
        m_text.Take();
        m_text.TakeName();
        const bool inBrackets = m_text.Accept(u"(");
        while (m_text.Peek().kind == Token::Variable) {
            const QString name = m_text.Take().text;
            m_text.Accept(u"AS");
            Parameter parameter{name, m_program->slots.Add(name, m_text.TakeType()), std::nullopt};
            if (m_text.Accept(u"="))
                parameter.fallback = Constant();
            m_program->parameters.push_back(std::move(parameter));
            m_text.Accept(u",");
        }
        if (inBrackets)
            m_text.Expect(u")");
        if (m_text.Accept(u"RETURNS"))
            m_text.TakeType();
        m_text.Expect(u"AS");
    }

    SqlValue Constant()
    {
        const Token token = m_text.Take();
        if (token.Is(u"NULL"))
            return {};
        if (token.kind == Token::Text)
            return token.text.toStdString();
        if (token.kind == Token::Number)
            return token.text.contains(u'.') ? SqlValue(token.text.toDouble()) : SqlValue(token.text.toLongLong());
        m_text.Refuse(token.text);
    }

    void Statement(Block &block)
    {
        const Token &next = m_text.Peek();
        if (m_text.Accept(u"BEGIN")) {
            if (m_text.Peek().Is(u"TRANSACTION") || m_text.Peek().Is(u"TRAN"))
                m_text.Refuse(u"BEGIN TRANSACTION"_s);    // the caller's guard owns the transaction
            while (!m_text.Accept(u"END")) {
                if (!m_text.Accept(u";"))
                    Statement(block);
            }
        } else if (m_text.Accept(u"DECLARE")) {
            Declare(block);
        } else if (m_text.Accept(u"SET")) {
            Set(block);
        } else if (m_text.Accept(u"IF")) {
            Node &node = Add(block, Node::If, u"SELECT "_s + m_text.Expression());
            Statement(node.then);
            m_text.Accept(u";");
            if (m_text.Accept(u"ELSE"))
                Statement(node.otherwise);
        } else if (m_text.Accept(u"WHILE")) {
            Node &node = Add(block, Node::While, u"SELECT "_s + m_text.Expression());
            Statement(node.then);
        } else if (m_text.Accept(u"RETURN")) {
            const bool hasValue = m_text.Peek().kind != Token::End && !m_text.Peek().Is(u";") && !m_text.IsReserved();
            Add(block, Node::Return, hasValue ? u"SELECT "_s + m_text.Expression() : QString());
        } else if (m_text.Accept(u"RAISERROR")) {
            Raise(block);
        } else if (m_text.Accept(u"EXEC") || m_text.Accept(u"EXECUTE")) {
            Execute(block);
        } else if (next.Is(u"SELECT")) {
            m_text.assigned.clear();
            const QString sql = m_text.Select();
            Node &node = Add(block, m_text.assigned.empty() ? Node::Query : Node::Assign, sql);
            node.assigned = m_text.assigned;
        } else if (next.Is(u"INSERT")) {
            Change(block, m_text.Insert());
        } else if (next.Is(u"UPDATE")) {
            Change(block, m_text.Update());
        } else if (next.Is(u"DELETE")) {
            Change(block, m_text.Delete());
        } else if (next.Is(u"CREATE")) {
            Node &node = Add(block, Node::Define, {});
            node.definition = ReadDefinition(m_text, m_database);
            m_program->writes = true;
        } else {
            m_text.Refuse(next.text);
        }
    }

    static Node &Add(Block &block, Node::Kind kind, const QString &sql)
    {
        return block.emplace_back(Node{kind, Prepared(sql), {}, {}, {}, {}, {}, {}});
    }

    void Change(Block &block, const QString &sql)
    {
        Add(block, Node::Change, sql);
        m_program->writes = true;
    }

    void Declare(Block &block)
    {
        do {
            const QString name = m_text.Take().text;
            m_text.Accept(u"AS");
            const int slot = m_program->slots.Add(name, m_text.TakeType());
            if (m_text.Accept(u"="))
                Add(block, Node::Assign, u"SELECT "_s + m_text.Expression()).assigned = {slot};
        } while (m_text.Accept(u","));
    }

    void Set(Block &block)
    {
        if (m_text.Peek().kind == Token::Variable) {
            const int slot = m_program->slots.Find(m_text.Take().text);
            m_text.Expect(u"=");
            Add(block, Node::Assign, u"SELECT "_s + m_text.Expression()).assigned = {slot};
        } else if (m_text.Accept(u"NOCOUNT") || m_text.Accept(u"XACT_ABORT")) {
            m_text.Expect(u"ON");
        } else {
            m_text.Refuse(m_text.Peek().text);
        }
    }

    // A SQL Server goes on after the error, so one that is not followed by RETURN is a slip
    void Raise(Block &block)
    {
        m_text.Expect(u"(");
        Add(block, Node::Raise, u"SELECT "_s + m_text.Expression());
        m_text.Expect(u",");
        m_text.Take();
        m_text.Expect(u",");
        m_text.Take();
        m_text.Expect(u")");
        m_text.Accept(u";");
        if (!m_text.Peek().Is(u"RETURN"))
            m_text.Refuse(u"RAISERROR without RETURN"_s);
    }

    void Execute(Block &block)
    {
        Node &node = Add(block, Node::Execute, {});
        node.name = m_text.TakeName();
        m_program->writes = true;    // as far as can be told from here
        while (m_text.Peek().kind != Token::End && !m_text.Peek().Is(u";") && !m_text.IsReserved()) {
            QString name;
            if (m_text.Peek().kind == Token::Variable && m_text.Peek(1).Is(u"=")) {
                name = m_text.Take().text;
                m_text.Take();
            }
            node.arguments.emplace_back(name, Prepared(u"SELECT "_s + m_text.Expression()));
            if (!m_text.Accept(u","))
                break;
        }
    }

    const std::shared_ptr<Program> m_program;
    Translator m_text;
    const QString m_database;
};

}

std::shared_ptr<Program> Compile(const QString &sql, const QString &database)
{
    return Compiler(sql, database).Compile();
}

QString RoutineName(const QString &sql, const QString &database)
{
    Slots slots;
    Translator text(Tokenize(sql), slots);
    if (!text.Accept(u"CREATE") || !(text.Accept(u"PROCEDURE") || text.Accept(u"FUNCTION")))
        return {};
    return database + u".."_s + text.TakeName();
}
