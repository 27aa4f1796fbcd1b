#include "Program.h"

#include "Schema.h"
#include "platform/text/Literals.h"

Prepared::Prepared(Prepared &&other) noexcept
    : sql(std::move(other.sql)), statement(std::exchange(other.statement, nullptr)), slots(std::move(other.slots))
{
}

namespace {

class Compiler
{
public:
    Compiler(const QString &sql, const QString &database, Catalogue &catalogue,
             const std::vector<SqlType> &placeholders)
        : m_program(std::make_shared<Program>()), m_text(sql, m_program->slots = Slots(placeholders), catalogue),
          m_database(database)
    {
    }

    std::shared_ptr<Program> Compile()
    {
        const bool isRoutine
            = m_text.Peek().Is(u"CREATE") && (m_text.Peek(1).Is(u"PROCEDURE") || m_text.Peek(1).Is(u"FUNCTION"));
        try {
            if (isRoutine)
                Parameters();
            while (m_text.Peek().kind != Token::End) {
                if (!m_text.Accept(u";"))
                    Statement(m_program->block);
            }
        } catch (const Rejection &rejection) {
            throw DatabaseError(rejection.kind, rejection.Text() + u": "_s + m_text.Surroundings());
        }
        return m_program;
    }

private:
    void Parameters()
    {
        m_text.Take();
        m_text.Take();
        m_text.TakeName();
        const bool inBrackets = m_text.Accept(u"(");
        while (m_text.Peek().kind == Token::Variable) {
            const QString name = m_text.Take().text;
            m_text.Accept(u"AS");
            Parameter parameter{name, m_program->slots.Add(name, ReadType(m_text)), std::nullopt};
            if (m_text.Accept(u"="))
                parameter.fallback = Constant();
            m_program->parameters.push_back(std::move(parameter));
            m_text.Accept(u",");
        }
        if (inBrackets)
            m_text.Expect(u")");
        if (m_text.Accept(u"RETURNS"))
            m_program->returns = ReadType(m_text);
        m_text.Expect(u"AS");
    }

    TypedValue Constant()
    {
        const QString sign = m_text.Accept(u"-") ? u"-"_s : QString();
        const Token token = m_text.Take();
        if (token.Is(u"NULL"))
            return {};
        if (token.kind == Token::Text)
            return {token.text.toStdString(), textType};
        if (token.kind != Token::Number)
            m_text.Refuse(token.text);
        const QString number = sign + token.text;
        if (!number.contains(u'.'))
            return {number.toLongLong(), intType};
        return {number.toDouble(), {SqlType::Decimal, mostDigits, int(number.section(u'.', 1).size())}};
    }

    // An argument of RAISERROR or EXEC, where a server takes no other expression
    Term ConstantOrVariable(const QString &place)
    {
        const int start = m_text.Position() + m_text.Peek().Is(u"-");
        const Term term = m_text.Value();
        if (m_text.Position() != start + 1)
            Reject(u"an expression as an argument of "_s + place);
        return term;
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
            Node &node = Add(block, Node::If, u"SELECT "_s + m_text.Condition().sql);
            Statement(node.then);
            m_text.Accept(u";");
            if (m_text.Accept(u"ELSE"))
                Statement(node.otherwise);
        } else if (m_text.Accept(u"WHILE")) {
            Node &node = Add(block, Node::While, u"SELECT "_s + m_text.Condition().sql);
            Statement(node.then);
        } else if (m_text.Accept(u"RETURN")) {
            if (m_text.EndsStatement())
                Add(block, Node::Return, {});
            else
                AddValue(block, Node::Return);
        } else if (m_text.Accept(u"RAISERROR")) {
            Raise(block);
        } else if (m_text.Accept(u"EXEC") || m_text.Accept(u"EXECUTE")) {
            Execute(block);
        } else if (next.Is(u"SELECT")) {
            const Selection selection = m_text.Select();
            Node &node = Add(block, selection.assigned.empty() ? Node::Query : Node::Assign, selection.sql);
            node.columns = selection.columns;
            node.assigned = selection.assigned;
            node.accumulates = selection.accumulates;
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

    Node &Add(Block &block, Node::Kind kind, const QString &sql)
    {
        const QString missing = m_text.TakeMissing();
        if (missing.isEmpty())
            return block.emplace_back(Node{kind, Prepared(sql)});
        m_program->namesMissingObject = true;
        return block.emplace_back(
            Node{Node::Raise, Prepared(u"SELECT "_s + Quoted(u"no such table or function: "_s + missing))});
    }

    Node &AddValue(Block &block, Node::Kind kind)
    {
        const Term value = m_text.Value();
        Node &node = Add(block, kind, u"SELECT "_s + value.sql);
        node.columns = {{{}, {}, value.type}};
        return node;
    }

    void Change(Block &block, const Translator::Change &change)
    {
        Add(block, change.isInsert ? Node::Insert : Node::Change, change.sql).makesIdentity = change.makesIdentity;
        m_program->writes = true;
    }

    void Declare(Block &block)
    {
        do {
            const QString name = m_text.Take().text;
            m_text.Accept(u"AS");
            const int slot = m_program->slots.Add(name, ReadType(m_text));
            if (m_text.Accept(u"="))
                AddValue(block, Node::Assign).assigned = {slot};
        } while (m_text.Accept(u","));
    }

    void Set(Block &block)
    {
        if (m_text.Peek().kind == Token::Variable) {
            const int slot = m_program->slots.Find(m_text.Take().text);
            m_text.Expect(u"=");
            AddValue(block, Node::Assign).assigned = {slot};
        } else if (m_text.Accept(u"NOCOUNT") || m_text.Accept(u"XACT_ABORT")) {
            m_text.Expect(u"ON");
        } else {
            m_text.Refuse(m_text.Peek().text);
        }
    }

    // A SQL Server goes on with the next statement after RAISERROR, and we don't. So a RETURN must follow.
    void Raise(Block &block)
    {
        m_text.Expect(u"(");
        Add(block, Node::Raise, u"SELECT "_s + ConstantOrVariable(u"RAISERROR"_s).sql);
        m_text.Expect(u",");
        if (m_text.Take().text.toInt() <= 10)
            m_text.Refuse(u"a severity below 11, which is no error"_s);
        m_text.Expect(u",");
        m_text.Take();
        m_text.Expect(u")");
        m_text.Accept(u";");
        if (!m_text.Peek().Is(u"RETURN"))
            m_text.Refuse(u"RAISERROR without RETURN"_s);
    }

    // "@answer = sp_getapplock ...": one program writes into the file at a time, so every lock is granted
    void GrantLock(Block &block)
    {
        Node &node = Add(block, Node::Assign, u"SELECT 0"_s);
        node.columns = {{{}, {}, intType}};
        node.assigned = {m_program->slots.Find(m_text.Take().text)};
        m_text.Expect(u"=");
        m_text.Expect(u"sp_getapplock");
        while (!m_text.EndsStatement())
            m_text.Take();
    }

    void Execute(Block &block)
    {
        if (m_text.Peek().kind == Token::Variable)
            return GrantLock(block);
        Node &node = Add(block, Node::Execute, {});
        node.name = m_text.TakeName();
        m_program->writes = true;    // it may: the text of the called procedure is not read here
        while (!m_text.EndsStatement()) {
            QString name;
            if (m_text.Peek().kind == Token::Variable && m_text.Peek(1).Is(u"=")) {
                name = m_text.Take().text;
                m_text.Take();
            }
            if (name.isEmpty() && !node.arguments.empty() && !node.arguments.back().name.isEmpty())
                Reject(u"an argument without a name after one with a name"_s);
            const Term value = ConstantOrVariable(u"EXEC"_s);
            node.arguments.push_back({name, Prepared(u"SELECT "_s + value.sql), value.type});
            if (!m_text.Accept(u","))
                break;
        }
    }

    const std::shared_ptr<Program> m_program;
    Translator m_text;
    const QString m_database;
};

}

std::shared_ptr<Program> Compile(const QString &sql, const QString &database, Catalogue &catalogue,
                                 const std::vector<SqlType> &placeholders)
{
    return Compiler(sql, database, catalogue, placeholders).Compile();
}

Heading ReadHeading(const QString &sql)
{
    TokenReader text(sql);
    const bool isView = text.Peek(1).Is(u"VIEW");
    if (!text.Accept(u"CREATE") || !(text.Accept(u"PROCEDURE") || text.Accept(u"FUNCTION") || text.Accept(u"VIEW")))
        return {};
    return {text.TakeName(), isView};
}
